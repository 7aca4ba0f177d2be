/** The five elements as readers know them. Dark enough for words on white, and far enough apart to be told at a glance. */
export const elementColours = {金: '#B85C00', 木: '#2F7F22', 水: '#1F6FDB', 火: '#D92B22', 土: '#6F4A2F'} as const;
