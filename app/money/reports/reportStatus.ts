/** How far a report is: to be read, being written, or for sale. The lists stand in this order. */
export const reportStatus = {done: 0, wait: 1, buy: 2} as const;
