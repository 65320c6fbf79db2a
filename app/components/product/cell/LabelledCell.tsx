import type { CellLookProps } from './ProductCell';

export function LabelledCell(_: CellLookProps) {
  return null;
}
