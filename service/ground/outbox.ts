import {appendFileSync} from 'node:fs';

/** A notice has no code. */
export type Letter = {time: string; channel: 'sms' | 'mail' | 'weChat'; to: string; code: string; text: string};

/**
 * Where codes and notices go that a provider would send by SMS, mail or WeChat: to the terminal and to a file with one JSON object a line,
 * so that a newcomer can register without any provider.
 */
export class Outbox {
  private readonly file: string | undefined;
  /** What went out since the start, newest last. */
  readonly sent: Letter[] = [];

  constructor(file?: string) {
    this.file = file;
  }

  send(letter: Omit<Letter, 'time'>) {
    const whole = {time: new Date().toISOString(), ...letter};
    this.sent.push(whole);
    if (this.sent.length > 1000) this.sent.shift();
    if (!this.file) return;
    appendFileSync(this.file, `${JSON.stringify(whole)}\n`, {mode: 0o600});
    console.log(`${letter.channel} to ${letter.to}: ${letter.text}`);
  }
}
