const UNITS = ['KB', 'MB', 'GB'];

/** A number of bytes as people read it: 812 KB, 3.4 MB. */
export function getVisualizeSize(bytes: number) {
  let size = bytes / 1024;
  let unit = 0;
  while (size >= 1000 && unit < UNITS.length - 1) {
    size /= 1024;
    unit++;
  }
  return `${size < 10 && bytes >= 1024 ? size.toFixed(1) : Math.ceil(size)} ${UNITS[unit]}`;
}
