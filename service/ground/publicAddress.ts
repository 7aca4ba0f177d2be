/** Where people reach the service from outside. */
export const publicAddress = () =>
  process.env.PUBLIC_ADDRESS?.replace(/\/+$/, '') || `http://localhost:${process.env.PORT || '8080'}`;
