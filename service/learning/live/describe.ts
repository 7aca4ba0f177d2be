import type {RTCPeerConnection, RTCSessionDescription} from 'werift';

/**
 * Begins a connection with this side's offer or answer, and gives its text. Where no address server is named the library asks one of
 * its own choice, and waits for it as long as it can't be reached. We need none: people come to the address at which they found us.
 */
export async function describe(connection: RTCPeerConnection, description: RTCSessionDescription) {
  for (const transport of connection.iceTransports) transport.connection.stunServer = undefined;
  await connection.setLocalDescription(description);
  return connection.localDescription!.sdp;
}
