// Animations take no time in what passes for a test, nor in a browser that can't tell what its user prefers.
process.env.NODE_ENV = 'development';
window.matchMedia ??= () => ({matches: false, addEventListener() {}, removeEventListener() {}}) as never;

// The test browser has no size of its own, and texts are scaled by it.
for (const [side, value] of Object.entries({clientWidth: 375, clientHeight: 667})) {
  Object.defineProperty(document.documentElement, side, {value});
}
