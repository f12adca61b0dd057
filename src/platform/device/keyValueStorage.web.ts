import { browserRecords } from './browserRecords';
import { withJson } from './keyValueStorageJson';

export const keyValueStorage = withJson(browserRecords('telvo/'));
