/** The payload of a push message: a map of texts. */
export interface NotificationData {
  type?: string;
  deeplink?: string;
  code?: string;
  documentId?: string;
  source?: string;
  dryRun?: string;
  channel?: string;
  title?: string;
  message?: string;
  [key: string]: string | undefined;
}

/** A message of the inbox. */
export interface NotificationMessage {
  id?: string;
  title?: string;
  body?: string;
  /** Milliseconds since 1970, by the push service and by the phone. */
  sent?: number;
  received?: number;
  data?: NotificationData;
  android?: Record<string, unknown>;
  ios?: Record<string, unknown>;
  /** The id of its document, added when it is read. */
  documentId?: string;
  [field: string]: unknown;
}

export interface FcmTokenDoc {
  token: string;
  users: string[];
  created?: string;
  updated?: unknown;
}

export interface NotificationUserDoc {
  created?: string;
  updated?: unknown;
  guest?: boolean;
  [field: string]: unknown;
}
