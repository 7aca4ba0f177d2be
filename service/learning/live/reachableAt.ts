/**
 * Rented machines mostly don't know the address at which the world finds them. The caller has found it, so it is offered beside
 * the machine's own ones.
 */
export function reachableAt(address: string, sdp: string) {
  if (!address || sdp.includes(` ${address} `)) return sdp;
  let offered = false;
  return sdp.replace(
    /^a=candidate:\S+ 1 udp (\d+) (\d+\.\d+\.\d+\.\d+) (\d+) typ host.*\r\n/gim,
    (line, priority, own, port) => {
      if (offered || own === '127.0.0.1') return line;
      offered = true;
      return `${line}a=candidate:reached 1 udp ${Number(priority) - 1} ${address} ${port} typ host\r\n`;
    },
  );
}
