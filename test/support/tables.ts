/** Import this in a unit test of the client that reads the built tables (`npm run content`). */
export { useBuiltTables } from '#content/build/builtTables';
