let password = '';

/**
 * The password of an account that is being made, on its way from page to page. It is no parameter of theirs: those
 * lie in the navigation's state, which others read and report.
 */
export const newPassword = {
  keep(typed: string): void {
    password = typed;
  },
  get: () => password,
  /** When the shopper leaves registration, with an account or without. */
  forget(): void {
    password = '';
  },
};
