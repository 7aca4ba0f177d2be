import {makeAutoObservable, observableRef} from 'mobx';
import {Platform} from 'react-native';
import type {WebAddress} from '../../ground/platform/webPage.ts';
import {firstAddress, type WebPageData, withHeaders} from './pageAddress.ts';

/** The payment service checks a payment here before it opens the payment app. It wants to know the page that it came from. */
const PAY_CHECK = 'wx.tenpay.com/cgi-bin/mmpayweb-bin/checkmweb';
const RETURN = '&redirect_url=';

/** A web page inside the app: where it is, and how far it has loaded. */
export class WebPageStore {
  readonly data: WebPageData;
  /** The address that the app told the web view to load; the page may have moved on since. */
  source: WebAddress;
  state: 'loading' | 'shown' | 'failed' = 'loading';
  progress = 0;
  private current: string;
  private readonly os: typeof Platform.OS;

  constructor(data: WebPageData = {url: ''}, os = Platform.OS) {
    this.data = data;
    this.os = os;
    this.current = firstAddress(data);
    this.source = withHeaders(this.current, data.refer);
    if (!this.current) this.state = 'failed';
    makeAutoObservable<this, 'os'>(this, {data: false, os: false, source: observableRef});
  }

  /** Whether the web view may go there by itself. If a page needs our headers, the app takes it there instead. */
  mayLoad(next: string) {
    if (next === this.current) return true;
    if (this.os === 'android') {
      this.load(next);
      return false;
    }
    if (next.includes(PAY_CHECK) && next.includes(RETURN)) {
      this.load(next.slice(0, next.indexOf(RETURN)));
      return false;
    }
    if (this.current.includes(PAY_CHECK)) {
      this.load(`${next}${next.includes('?') ? '&' : '?'}wxRedirect=true`);
      return false;
    }
    this.current = next;
    return true;
  }

  setProgress(part: number) {
    this.progress = part;
  }

  end() {
    if (this.state === 'loading') this.state = 'shown';
    this.progress = 1;
  }

  fail() {
    this.state = 'failed';
  }

  retry() {
    this.state = 'loading';
    this.progress = 0;
    this.load(this.current);
  }

  private load(address: string) {
    this.current = address;
    this.source = withHeaders(address, this.data.refer);
  }
}
