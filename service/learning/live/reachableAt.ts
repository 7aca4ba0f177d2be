/**
 * Rented machines mostly don't know the address at which the world finds them. The caller has found it, so it is offered beside
 * the machine's own ones.
 */
export function reachableAt(address: string, sdp: string) {
  if (!address || sdp.includes(` ${address} `)) return sdp;
  const offered = new Set<string>();
  return sdp.replace(
    /^a=candidate:\S+ 1 (udp|tcp) (\d+) (\d+\.\d+\.\d+\.\d+) (\d+) typ host(?! tcptype active)(.*\r\n)/gim,
    (line, transport, priority, own, port, rest) => {
      if (offered.has(transport) || own === '127.0.0.1') return line;
      offered.add(transport);
      return `${line}a=candidate:reached 1 ${transport} ${Number(priority) - 1} ${address} ${port} typ host${rest}`;
    },
  );
}
