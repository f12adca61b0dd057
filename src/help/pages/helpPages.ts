// These four come as one piece of code: who has opened one reads on without a network, and their long texts stay out
// of what all late pages share.
export { default as FAQ } from './faq/FAQ';
export { default as FAQSub } from './faq/FAQSub';
export { default as SubTandC } from './terms/SubTandC';
export { default as TandC } from './terms/TandC';
