const DIGIT_OR_SPECIAL = /[0-9!-/:-@[-`{-~]/;

export function isValidPassword(password: string): boolean {
  return (
    password.length >= 8 &&
    password.length <= 100 &&
    !password.includes(' ') &&
    password !== password.toLowerCase() &&
    password !== password.toUpperCase() &&
    DIGIT_OR_SPECIAL.test(password)
  );
}

export const WEAK_PASSWORD = 'Password does not meet the minimum requirements';
export const DIFFERENT_PASSWORDS = 'Password does not match';
