import {ask} from '../ask.ts';

type TokenConfig = {module: 'emq'; action: 'getUserToken'};

let config: TokenConfig;

/** The broker's password, which the service issues for a user name. */
export const EmqToken = {
  init: (given: TokenConfig) => void (config = given),

  async getUserToken(userName: string) {
    const {data} = await ask(config.module, config.action, {userName});
    return data.token;
  },
};
