/*
 * Shows the terms of use as an introduction, an ordered list of sections and the contact data. The
 * sections are kept as pairs of title and text in `SECTIONS`, apart from the markup, and
 * `TermsPage` maps them to list items in the order given. The introduction is written directly in
 * JSX, because it contains a link and emphasis that plain strings can't hold.
 */
import { SiteLink } from './SiteLink';
import { TrelliscoContact } from './TrelliscoContact';
import './pages.css';

/**
 * The order matters: the list is an `ol`, so a section inserted in the middle moves the ones after
 * it down by one. The contact section has to stay last, because its text ends in a colon and the
 * contact data is rendered right after the list. Titles serve as React keys and must differ from
 * one another. `as const` keeps each entry a read-only pair instead of widening it to an array of
 * strings.
 */
const SECTIONS = [
  [
    'Your use of the services',
    'You may use the services to shop for yourself and your household. You must be 18 or older, give correct information, and keep your password to yourself. You answer for what is ordered with your account.',
  ],
  [
    'Communications from Trellisco',
    'We send you messages about your orders by email, text message and notification. You can turn off all others in your account settings.',
  ],
  [
    'Trellisco Express',
    'The paid membership renews at the end of each period until you cancel it. You can cancel at any time in your account; the benefits last until the period ends.',
  ],
  [
    'Coupons of the retailer',
    'Each coupon has terms of its own. It counts for the products, stores and dates that it names, and has no cash value.',
  ],
  [
    'Transactions involving alcohol',
    'You must be 21 or older to buy alcohol. Whoever receives it must show a valid identification and be sober; otherwise it goes back to the store.',
  ],
  [
    'Third-party products and content',
    'Product information comes from retailers and manufacturers. Read the labels before you eat or use a product, above all if you have an allergy.',
  ],
  [
    'Service provided as is, and release of claims',
    'The services are provided as they are and as they are available, without warranties of any kind as far as the law allows. You release us from claims that arise from what retailers and manufacturers do.',
  ],
  [
    'Limitation of liability',
    'As far as the law allows, we are not liable for indirect or consequential damages, and our liability is limited to what you paid for the order in question.',
  ],
  ['Indemnification', 'You will make good what we lose because you break these terms or the rights of others.'],
  [
    'Disputes and arbitration',
    'Talk to us first: most questions are settled that way. If you live in the United States, all other disputes are settled by binding arbitration, one case at a time, and not in court or by a jury. You may refuse this in writing within 30 days after you first accept these terms.',
  ],
  ['Termination', 'You may close your account at any time. We may suspend an account that breaks these terms.'],
  [
    'Controlling law',
    'These terms are governed by the laws of the State of California, without regard to its rules on conflicts of laws.',
  ],
  [
    'Entire agreement and severability',
    'These terms are all that is agreed between us about the services. If a part of them cannot be enforced, the rest remains in force.',
  ],
  ['No waiver', 'If we do not insist on a right once, we still have it.'],
  [
    'Assignment',
    'You may not transfer your rights under these terms. We may transfer ours to whoever takes over the services.',
  ],
  [
    'Changes to these terms',
    'We may change these terms. We tell you of important changes before they apply. If you go on using the services, you accept them.',
  ],
  [
    'Intellectual property and trademarks',
    'Names, logos, pictures and texts belong to their owners. If you believe that something here infringes your rights, write to us with the details.',
  ],
  ['Contact information', 'You can reach us here:'],
] as const;

/**
 * Takes no props and reads no services, so its output is the same in every render. `footerPages`
 * and `pages/module` both pick it by this name for the state `main.customTerms`.
 */
export function TermsPage() {
  // The full stop after the privacy link sits on a line of its own, yet no space appears before
  // it, since JSX drops whitespace that contains a line break. Section texts are rendered as plain
  // strings, so tags written into them would show up as text.
  return (
    <div className="view footer-page terms">
      <h1>Terms & Conditions</h1>
      <p>
        Trellisco, Inc. (“Trellisco”, “we”) operates the online shopping services of Dunmore. By using them you agree to
        these terms.
      </p>
      <p>
        How Dunmore itself handles your information is told in its <SiteLink path="privacy">privacy statement</SiteLink>
        .
      </p>
      <p>
        <strong>Additional Terms.</strong> Some offers and services have terms of their own, which are shown with them.
        They apply beside these, and go before them where the two differ.
      </p>
      <ol>
        {SECTIONS.map(([title, text]) => (
          <li key={title}>
            <strong>{title}</strong>
            <p>{text}</p>
          </li>
        ))}
      </ol>
      <TrelliscoContact />
    </div>
  );
}
