/**
 * Holds the product's name as a plain string constant.
 */
export const productName = 'Kindrel BC';
