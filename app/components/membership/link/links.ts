export { AccountImport } from './accountImport';
export { CustomerLink } from './customerLink';
export { followLinks } from './followLinks';
