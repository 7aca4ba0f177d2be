import {Config} from '../shell/Config.ts';
import {currentLogin} from '../shell/login.ts';
import {DomainUtil} from './DomainUtil.ts';
import {sayOffline} from './indicators.ts';
import {identityCookie, readReply} from './request.ts';
import {type Answer, deliver, isCancelled} from './transport.ts';

export {isCancelled};

type Options = {headers?: Record<string, string>; onProgress?(sent: number, all: number): void; signal?: AbortSignal};

/** Sends files to the service, which knows whose they are. */
export async function sendForm(path: string, form: FormData | string, {headers, onProgress, signal}: Options = {}) {
  const {domainKey} = Config.network;
  const attempt = async (_id: string, left: AbortSignal) => {
    const url = DomainUtil.getUrl(path);
    const identity = DomainUtil.isOwnHost(url) && {identity: identityCookie(await currentLogin.identity())};
    return send(url, form, left, {onProgress, headers: {...headers, ...identity}});
  };
  const isAnswer = ({text}: Answer) => readReply(text) !== undefined;
  // Who can stop it sees how far it is.
  const answer = await deliver({
    domainKey,
    attempt,
    isAnswer,
    signal,
    sayOffline: signal && sayOffline.quietly,
  });
  return readReply(answer.text) as any;
}

/**
 * Browsers tell only this kind of request how much has left. A large file may take an hour, so what counts is for how long the line
 * has been silent: phones don't notice by themselves that it has broken.
 */
const send = (url: string, form: FormData | string, left: AbortSignal, {headers = {}, onProgress}: Options) =>
  new Promise<Answer>((resolve, reject) => {
    const request = new XMLHttpRequest();
    let silence: ReturnType<typeof setTimeout>;
    const moved = () => {
      clearTimeout(silence);
      silence = setTimeout(() => {
        request.abort();
        reject();
      }, Config.network.uploadSilence);
    };
    moved();
    request.open('POST', url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    if (onProgress)
      request.upload.onprogress = ({loaded, total}) => {
        moved();
        onProgress(loaded, total);
      };
    request.onloadend = () => clearTimeout(silence);
    request.onload = () => resolve({ok: request.status < 400, status: request.status, text: request.responseText});
    request.onerror = request.ontimeout = request.onabort = reject;
    left.addEventListener('abort', () => request.abort());
    if (left.aborted) return reject();
    request.send(form);
  });
