/*
 * Pins down how iceServersIn turns the text of a Link header into a list of servers: links marked
 * as ice-server come out in their order, others are left out.
 */
import {expect, test} from 'vitest';
import {iceServersIn} from './LiveEngineAdapter.ts';

test('a media server’s ways out of a network are read from its answer', () => {
  // The comma inside the quoted credential and the one between two links must be told apart;
  // cutting at each comma would break this entry.
  const turn = '<turn:a.example:3478?transport=tcp>; rel="ice-server"; username="5:林"; credential="x,y"';
  expect(iceServersIn(`<stun:a.example>; rel="ice-server", ${turn}; credential-type="password"`)).toEqual([
    {urls: 'stun:a.example', username: undefined, credential: undefined},
    {urls: 'turn:a.example:3478?transport=tcp', username: '5:林', credential: 'x,y'},
  ]);
  // An answer without such links gives an empty list, not an error.
  expect(iceServersIn('</style.css>; rel="preload"')).toEqual([]);
});
