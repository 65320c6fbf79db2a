/**
 * Types just the jQuery version string, so other jQuery members don't compile.
 */
declare module 'jquery' {
  const jQuery: { fn: { jquery: string } };
  export default jQuery;
}
