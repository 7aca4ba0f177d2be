import {currentLogin} from '../shell/login.ts';
import {DomainUtil} from './DomainUtil.ts';
import {identityCookie, NETWORK_FAILURE} from './request.ts';

type Options = {headers?: Record<string, string>; onProgress?(sent: number, all: number): void; signal?: AbortSignal};

/** The user gave up, and has nothing to be told. */
export const isCancelled = (failure: unknown) => (failure as Error | undefined)?.name === 'AbortError';

/** Sends files to the service, which knows whose they are, and once more where no answer came. */
export async function sendForm(path: string, form: FormData | string, {headers, ...options}: Options = {}) {
  const url = DomainUtil.getUrl(path);
  const identity = DomainUtil.isOwnHost(url) && {identity: identityCookie(await currentLogin.identity())};
  const attempt = () => send(url, form, {...options, headers: {...headers, ...identity}});
  return attempt().catch(failure => (isCancelled(failure) ? Promise.reject(failure) : attempt()));
}

/** Browsers tell only this kind of request how much has left. */
const send = (url: string, form: FormData | string, {headers = {}, onProgress, signal}: Options) =>
  new Promise<any>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('POST', url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    if (onProgress) request.upload.onprogress = ({loaded, total}) => onProgress(loaded, total);
    request.onload = () => {
      try {
        resolve(JSON.parse(request.responseText));
      } catch {
        reject(new Error(NETWORK_FAILURE));
      }
    };
    request.onerror = request.ontimeout = () => reject(new Error(NETWORK_FAILURE));
    request.onabort = () => reject(Object.assign(new Error('cancelled'), {name: 'AbortError'}));
    signal?.addEventListener('abort', () => request.abort());
    if (signal?.aborted) return reject(Object.assign(new Error('cancelled'), {name: 'AbortError'}));
    request.send(form);
  });
