import { recordOutside } from './outsideRecords';

/** What the app expects of the PerimeterX module. */
export interface BotDefence {
  /** The headers that a request must carry, as a JSON text. */
  getHTTPHeaders(): Promise<string>;
  /** Looks at a refused reply and lets the shopper solve the challenge in it; "solved" when the call may go again. */
  handleResponse(body: string, status: number, url: string): Promise<string>;
}

/** The module has no package of its own here. No server asks for its headers, and no reply holds a challenge. */
export const PerimeterXModule: BotDefence = {
  async getHTTPHeaders() {
    recordOutside('bot-defence', { call: 'getHTTPHeaders' });
    return '{}';
  },
  async handleResponse(_body, status, url) {
    recordOutside('bot-defence', { call: 'handleResponse', status, path: url.split('?')[0] });
    return 'false';
  },
};
