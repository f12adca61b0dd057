/** An amount in rand without its currency: 1,234.50, 12, or N/A when there is none. */
export function formatPrice(amount: number | string | null | undefined): string {
  const value = typeof amount === 'string' ? Number.parseFloat(amount) : amount;
  if (!value) return 'N/A';
  const [rand = '', cents] = value.toFixed(2).split('.');
  const grouped = rand.replace(/\B(?=(\d{3})+$)/g, ',');
  return cents === '00' ? grouped : `${grouped}.${cents}`;
}
