/** An installed app has all its code. */
export function onMissingCode(_handler: () => void) {}
