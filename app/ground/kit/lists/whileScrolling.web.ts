import * as platform from 'react-native';

/**
 * The browser's list draws new rows when the page is idle, and browsers call no page idle while somebody scrolls: who went on
 * scrolling saw blank places, and no further rows were asked for. With a deadline (ms at a time) it draws them in between.
 * That must be set before the first animation begins: the idle moment for which one has asked by then holds up all rows as well.
 */
const {InteractionManager} = platform as unknown as {InteractionManager: {setDeadline(time: number): void}};
InteractionManager.setDeadline(8);
