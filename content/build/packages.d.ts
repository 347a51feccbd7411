// The package's main file cannot be imported as a module. This file can, but it has no types.
declare module 'maxrects-packer/dist/maxrects-packer.mjs' {
  export * from 'maxrects-packer';
}
