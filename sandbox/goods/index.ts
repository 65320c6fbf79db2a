import type { Area } from '../world';
import { goods } from './goods';
import { pictures } from './pictures';
import { reviews } from './reviews';

export const goodsAreas: Area[] = [reviews, goods, pictures];
