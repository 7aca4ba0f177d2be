import {closeSync, existsSync, fstatSync, openSync, readFileSync, readSync, renameSync, writeFileSync} from 'node:fs';
import {HOUR} from './limits.ts';

/** A notice has no code. An address tells by itself whether it takes mail or an SMS. */
type Letter = {to: string; text: string; code?: string; channel?: 'sms' | 'mail' | 'weChat'};

/** A full disk may have cut the letter. */
const timeOf = (line: string) => Date.parse(/"time":"([^"]*)/.exec(line)?.[1] ?? '');

/** Adds a line of its own, whatever a full disk has left of the one before. */
function addLine(path: string, line: string) {
  const file = openSync(path, 'a+', 0o600);
  try {
    const {size} = fstatSync(file);
    const last = Buffer.from('\n');
    if (size) readSync(file, last, 0, 1, size - 1);
    writeFileSync(file, `${last.toString() === '\n' ? '' : '\n'}${line}\n`);
  } finally {
    closeSync(file);
  }
}

/**
 * Takes the codes and notices that a provider would send by SMS, mail or WeChat. They go to the terminal, and to a file with one
 * JSON object a line, so that a newcomer can register without any provider.
 */
export class Outbox {
  private readonly file: string | undefined;
  /** What went out since the start, newest last. */
  readonly sent: (Required<Letter> & {time: string})[] = [];

  constructor(file?: string) {
    this.file = file;
  }

  send({to, text, code = '', channel = to.includes('@') ? 'mail' : 'sms'}: Letter) {
    const whole = {time: new Date().toISOString(), channel, to, code, text};
    if (this.file) addLine(this.file, JSON.stringify(whole));
    this.sent.push(whole);
    if (this.sent.length > 1000) this.sent.shift();
    this.say(`${channel} to ${to}: ${text}`);
  }

  /** On the service's terminal, which tests have none of. */
  say(text: string) {
    if (this.file) console.log(text);
  }

  /** Codes are good for minutes, and addresses are nobody's business: after an hour a letter leaves the file. */
  forgetOld(now = Date.now()) {
    if (!this.file || !existsSync(this.file)) return;
    const lines = readFileSync(this.file, 'utf8').split('\n').filter(Boolean);
    const recent = lines.filter(line => timeOf(line) > now - HOUR);
    if (recent.length === lines.length) return;
    writeFileSync(`${this.file}.new`, recent.map(line => `${line}\n`).join(''), {mode: 0o600});
    renameSync(`${this.file}.new`, this.file);
  }
}
