/** One server system. */
export type DomainConfig = {
  agreement: string;
  agreementIOS: string;
  domain: string;
  imgDomain: string;
  /**
   * Left off the address when 80 or 443, or when the host names one.
   */
  port: number;
  domainCheckConfig: {
    domainKey: string;
    domains: readonly string[];
    checkTimeOut: number;
    checkInterval: number;
    checkPath: string;
  };
};
