/** A payment has three outcomes: that nobody knows of it is not that it failed. */
export function parsePaymentStatus<T>(status: boolean | null | undefined, undetermined: T, paid: T, failed: T): T {
  if (status === undefined || status === null) return undetermined;
  return status ? paid : failed;
}
