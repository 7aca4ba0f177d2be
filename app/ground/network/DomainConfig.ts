/** One named server system. */
export type DomainConfig = {
  agreement: string;
  agreementIOS: string;
  domain: string;
  imgDomain: string;
  gid: number;
  port: number;
  rqType: string;
  header: {contentType: string; acceptLanguage: string; timeout: number};
  domainCheckConfig?: DomainCheckConfig;
  encrypt?: {isEncrypt: boolean; encryptKey: string};
  /** `zh_TW` turns replies into traditional Chinese. */
  language?: string;
};

export type DomainCheckConfig = {
  domainKey: string;
  domains: readonly string[];
  checkTimeOut: number;
  checkInterval: number;
  checkPath: string;
};
