import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../login/texts';

export const texts = defineTexts({ profileSaved: 'Profile updated successfully.', success: 'Success' }, parentTexts);
