import {currentLogin} from '../shell/login.ts';
import {DomainUtil} from './DomainUtil.ts';
import {identityCookie, NETWORK_FAILURE} from './request.ts';

type Options = {headers?: Record<string, string>; onProgress?(sent: number, all: number): void; signal?: AbortSignal};

/** The user gave up, and has nothing to be told. */
export const isCancelled = (failure: unknown) => (failure as Error | undefined)?.name === 'AbortError';

/** Sends files to the service, which knows whose they are. Browsers tell only this kind of request how much has left. */
export const sendForm = (path: string, form: FormData | string, {headers = {}, onProgress, signal}: Options = {}) =>
  new Promise<any>((resolve, reject) => {
    const request = new XMLHttpRequest();
    const url = DomainUtil.getUrl(path);
    request.open('POST', url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    if (DomainUtil.isOwnHost(url)) request.setRequestHeader('identity', identityCookie(currentLogin.loginData()));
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
