/** The phone's address at its maker's push service. Our pushed items come over a connection of our own, so there is none. */
export const getiosDeviceToken = async () => '';
