import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { DATE_OF_BIRTH_FORMAT } from '../../../shell/bus/constants';
import type { Services } from '../../../shell/services';
import { type AlcoholErrorProps, AlcoholErrorDialog } from './AlcoholErrorDialog';
import { DateOfBirthDialog } from './DateOfBirthDialog';

dayjs.extend(customParseFormat);

/** Only who is old enough may order alcohol. The date of birth is kept for as long as the page is open. */
export class AlcoholValidation {
  private pendingDialog: Promise<void> | undefined;

  constructor(private readonly services: Services) {}

  shouldShowModal() {
    const { cartService, config } = this.services;
    return (
      cartService.getHasAlcohol() && config.alcoholCompliance.enabled && !this.isDateOfBirthValid(this.getDateOfBirth())
    );
  }

  /** No alcohol is handed over at the time that the shopper holds. */
  get isAlcoholDisallowedAtTime() {
    const { cartService, reservationService } = this.services;
    return cartService.getHasAlcohol() && reservationService.reservation?.timeslot.allow_alcohol === false;
  }

  /** "MMDDYYYY", of a day that exists. */
  isDateOfBirthValid(date: string | undefined) {
    return Boolean(date) && dayjs(date, DATE_OF_BIRTH_FORMAT, true).isValid() && this.isBirthDateAlcoholEligible(date);
  }

  isBirthDateAlcoholEligible(date: string | undefined) {
    const age = dayjs().diff(dayjs(date, DATE_OF_BIRTH_FORMAT), 'month', true) / 12;
    return age >= this.services.config.alcoholCompliance.minAge;
  }

  getDateOfBirth() {
    return this.services.cartService.dateOfBirth;
  }

  setDateOfBirth(date: string) {
    this.services.cartService.dateOfBirth = date;
  }

  clearDateOfBirth() {
    this.services.cartService.dateOfBirth = undefined;
  }

  /** Resolves once there is a valid date, rejects when the shopper would rather not. */
  open(): Promise<void> {
    const { config, modals } = this.services;
    const options = { keyboard: false, backdrop: 'static', label: config.alcoholCompliance.title } as const;
    this.pendingDialog ??= modals
      .open(() => DateOfBirthDialog, {}, options)
      .result.finally(() => {
        this.pendingDialog = undefined;
      });
    return this.pendingDialog;
  }

  /** Why alcohol can't be brought: an error before it is ordered, a warning once the server has refused it. */
  openError(why: AlcoholErrorProps = {}) {
    return this.services.errorModalService.openCustom(() => AlcoholErrorDialog, why);
  }
}
