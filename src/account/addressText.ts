const joined = (pieces: readonly string[]) =>
  pieces
    .map((piece) => piece.trim())
    .filter(Boolean)
    .join(', ');

/** Tidies the address's one-line text in place: no blank pieces, one blank after each comma. */
export function formatAddress<Address extends { formattedAddress?: string }>(address: Address): Address {
  if (address.formattedAddress) address.formattedAddress = joined(address.formattedAddress.split(','));
  return address;
}

/** Writes the address's one-line text anew from these fields, whatever letter case the keys have. */
export function formatAddressByKeys<Address extends object>(
  address: Address,
  keys: readonly string[],
): Address & { formattedAddress: string } {
  const fields = Object.entries(address);
  const pieces = keys.map((key): unknown => fields.find(([name]) => name.toLowerCase() === key.toLowerCase())?.[1]);
  const texts = pieces.filter((piece): piece is string => typeof piece === 'string');
  return Object.assign(address, { formattedAddress: joined(texts) });
}
