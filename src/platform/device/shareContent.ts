export interface ShareContent {
  title: string;
  message: string;
}

/** "dismissed": the shopper closed the sheet. "unavailable": the platform could not show one. */
export type ShareResult = 'shared' | 'dismissed' | 'unavailable';

export type Share = (content: ShareContent) => Promise<ShareResult>;
