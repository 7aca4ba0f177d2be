/** Only some browsers tell by what way they are connected. */
type Connection = {type?: string};

export async function connectionNow() {
  const {connection} = navigator as {connection?: Connection};
  return {isConnected: navigator.onLine, isCellular: connection?.type === 'cellular'};
}
