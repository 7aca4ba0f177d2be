/** The five elements as readers know them. Dark enough for words on a page's ground, and far enough apart to be told at a glance. */
export const elementColours = {金: '#AF5700', 木: '#2F7F22', 水: '#1D6AD3', 火: '#D1281F', 土: '#6F4A2F'} as const;
