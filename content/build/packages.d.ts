// The package's main file cannot be imported as a module; this one can, but comes without types.
declare module 'maxrects-packer/dist/maxrects-packer.mjs' {
  export * from 'maxrects-packer';
}
