/** Where an address that the page's own rule allows is opened: in the web view, by another app, or not at all. */
export function destinationOf(address: string): 'view' | 'system' | 'nowhere' {
  const scheme = /^([a-z][a-z\d+.-]*):/i.exec(address)?.[1]?.toLowerCase();
  if (!scheme || ['javascript', 'file', 'content'].includes(scheme)) return 'nowhere';
  return ['http', 'https', 'about', 'blob', 'data'].includes(scheme) ? 'view' : 'system';
}
