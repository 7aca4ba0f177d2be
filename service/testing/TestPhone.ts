import type {Service} from '../server.ts';

export const PASSWORD = 'correct-horse';
type Fields = Record<string, string | number>;
let phones = 0;

/** A phone as the service sees it. After a login its calls are the user's. */
export class TestPhone {
  readonly device = `phone ${++phones}`;
  token = '';
  hash = '';
  userId = 0;
  private readonly service: Service;

  constructor(service: Service) {
    this.service = service;
  }

  async call(path: string, fields: Fields = {}): Promise<any> {
    const reply = await fetch(`http://localhost:${this.service.port}/${path}`, {
      method: 'POST',
      headers: {'app-info': this.device, token: this.token},
      body: new URLSearchParams(Object.entries(fields).map(([name, value]) => [name, String(value)])),
    });
    return reply.json();
  }

  /** Asks for a code and reads it, as the holder of the address can. */
  async codeFor(address: string) {
    const [path, name] = address.includes('@') ? ['mail/sendCode', 'email'] : ['publicSMS/sendCode', 'phoneNumber'];
    const {isSucc, succText} = await this.call(path, {[name]: address});
    if (isSucc !== 1) throw new Error(succText);
    return this.service.outbox.sent.findLast(({to}) => to === address)!.code;
  }

  async logIn(action: 'codeLogin' | 'passwordLogin', fields: Fields) {
    const reply = await this.call(`loginAction/${action}`, fields);
    if (reply.user) {
      const {userInfo, userIdentity} = reply.user;
      this.userId = userInfo.userId;
      this.token = userIdentity.loginData.autoLoginToken;
      this.hash = userIdentity.loginData.hash;
    }
    return reply;
  }

  async register(address: string) {
    const field = address.includes('@') ? 'mail' : 'phoneNumber';
    return this.logIn('codeLogin', {[field]: address, code: await this.codeFor(address), password: PASSWORD});
  }
}
