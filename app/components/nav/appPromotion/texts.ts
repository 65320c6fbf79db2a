import { texts as parentTexts } from '../../../shell/texts';
import { defineTexts } from '../../../shell/defineTexts';

export const texts = defineTexts({ banner: 'Banner', aria: { goToAppStore: 'Go to App Store' } }, parentTexts);
