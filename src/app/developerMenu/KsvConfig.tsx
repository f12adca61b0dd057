/*
 * Shows and changes the request description stored under one remote config key. The row shown
 * first comes from comparing the stored base URL with the one in CONFIG; a choice then writes a
 * new default through changeDefault.
 */
import { useState } from 'react';
import { CONFIG } from '@/platform/config';
import { firebaseRemoteConfig } from '@/platform/firebase';
import { Logger } from '@/platform/log/logger';
import { changeDefault, useRemoteConfig } from '@/platform/remoteConfig';
import { SETTINGS } from '@/platform/settings';
import { DebugAccordion, Line, Note, Select } from './parts';

const KEY = 'search_endpoint_config';

/** How product lists ask the search service; they fill in what stands in double angle brackets. */
const searchPreset = () => ({
  baseUrl: SETTINGS.searchServiceTestUrl,
  headers: {
    'GV_TENANT.ID': 30,
    'GV_BANNER.ID': 12,
    'GV_CONSUMER.ID': SETTINGS.searchClientId,
    'GV_CORRELATION.ID': '<<uuid>>',
  },
  method: 'GET',
  url: '/products/search',
  params: { storeNumber: '<<store>>', pos: '<<storeIso>>' },
  client: { id: SETTINGS.searchClientId, secret: SETTINGS.searchClientSecret },
});

/**
 * The value is parsed JSON of unknown shape; null has no baseUrl to read, hence the optional
 * chaining. For the preset to be recognised as KSV, its baseUrl must equal CONFIG.ksv.baseURL.
 */
const pointsToSearchService = (value: unknown) =>
  (value as { baseUrl?: unknown } | null | undefined)?.baseUrl === CONFIG.ksv.baseURL;

function currentRow(): 'KSV' | 'Hybris' {
  try {
    return pointsToSearchService(JSON.parse(firebaseRemoteConfig?.getString(KEY) ?? '')) ? 'KSV' : 'Hybris';
  } catch {
    // Text that is not valid JSON makes JSON.parse throw and ends here.
    return 'Hybris';
  }
}

function choose(type: 'KSV' | 'Hybris') {
  changeDefault(KEY, type === 'KSV' ? JSON.stringify(searchPreset()) : '').then(
    () => console.log('Default values set.'),
    () => undefined,
  );
  // This is logged without waiting for changeDefault, and the entry carries the type but not the
  // preset.
  Logger.info('Debug changing config', { message: 'Changed text search config', type });
}

/** Chooses what text searches ask: the search service or the commerce platform. */
export function KsvConfig() {
  const { [KEY]: entry } = useRemoteConfig().config;
  // Passing the function itself makes React call it for the initial state only, so a later config
  // update does not move the starting row.
  const [first] = useState(currentRow);
  return (
    <DebugAccordion headerText="KSV Configuration">
      <Line>Modify KSV configurations</Line>
      <Line>{`Base URL: ${CONFIG.ksv.baseURL}`}</Line>
      <Line>Text Search Override:</Line>
      {entry?.source === 'remote' && pointsToSearchService(entry.value) && <Note>*FB Remote config is active</Note>}
      <Select label="Text Search Override" rows={['KSV', 'Hybris']} first={first} onSelect={choose} />
    </DebugAccordion>
  );
}
