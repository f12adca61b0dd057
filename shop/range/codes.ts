// Product codes as the chain's stock system writes them: eighteen digits and the unit in which a product is sold.

export const unitCode = (digits: string, unit: 'EA' | 'CS'): string => `${digits.padStart(18, '0')}_${unit}`;

/** Department (1 to 15), row of the product list, place in the row's sizes and colours. */
export const digitsOf = (department: string, row: number, place: number): string =>
  String(department.charCodeAt(0) - 64) + String(row).padStart(3, '0') + String(place).padStart(2, '0');

/**
 * The code of a product named by its row: "A57" is the first size of row 57 of department A, "A57-2" the second,
 * "A57-2-CS" a case of those.
 */
export const codeOf = (name: string): string => {
  const [, department = '', row = '', place = '1', unit = 'EA'] =
    /^([A-O])(\d+)(?:-(\d+))?(?:-(EA|CS))?$/.exec(name) ?? [];
  if (!department) throw new Error(`"${name}" names no product`);
  return unitCode(digitsOf(department, Number(row), Number(place)), unit as 'EA' | 'CS');
};
