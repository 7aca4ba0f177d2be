/*
 * Carries out the app's requests with `fetch` and reports what comes of them through `emit`, as
 * React Native's network module does. `sendRequest` takes one object on iOS and separate arguments
 * on Android; both end in `send`, which tells status, text and completion in that order.
 */
import {PHOTO} from './photo.ts';

type Part = {fieldName: string; string?: string; uri?: string; name?: string; type?: string};
type Data = {string?: string; formData?: Part[]};
type Request = {method: string; url: string; headers: Record<string, string>; data: Data};

type Phone = {isIOS: boolean; emit(event: string, ...payload: unknown[]): void; address(asked: string): string};

const bodyOf = ({string, formData}: Data) => {
  if (!formData) return string;
  const form = new FormData();
  for (const {fieldName, string: text, uri, name, type} of formData) {
    if (uri === undefined) form.append(fieldName, text!);
    else if (uri === PHOTO.uri) form.append(fieldName, new Blob([PHOTO.content], {type}), name);
    else throw new Error(`There is no file ${uri}`);
  }
  return form;
};

/** The requests that tell how much of a file has left, which is all that the app sends by them. */
export function networking({isIOS, emit, address}: Phone) {
  let last = 0;
  async function send(id: number, {method, url, headers, data}: Request) {
    const tell = (event: string, ...payload: unknown[]) => emit(event, [id, ...payload]);
    try {
      const answer = await fetch(address(url), {method, headers, body: bodyOf(data)});
      tell('didReceiveNetworkResponse', answer.status, Object.fromEntries(answer.headers), url);
      tell('didReceiveNetworkData', await answer.text());
      tell('didCompleteNetworkResponse', null, false);
    } catch (error) {
      // A broken connection and an unknown file both end here, as a completion with an error text:
      // nobody awaits `send`, so nothing may be thrown out of it.
      tell('didCompleteNetworkResponse', String(error), false);
    }
  }
  return {
    sendRequest: isIOS
      ? (request: Request, answer: (id: number) => void) => {
          // The app has to know the id before the first event carries it, so it is told before
          // sending.
          answer(++last);
          void send(last, request);
        }
      : (method: string, url: string, id: number, headers: [string, string][], data: Data) =>
          void send(id, {method, url, headers: Object.fromEntries(headers), data}),
  };
}
