/*
 * Shows the questions and answers about ordering, pickup and delivery as one static page. The
 * texts live in three constant lists, and `FaqPage` passes each to `Questions`, which turns it
 * into headings and paragraphs. A new question therefore needs only a new entry in a list, and its
 * position there is its position on the page.
 */
import { Fragment, type ReactNode } from 'react';
import { SiteLink } from './SiteLink';
import './pages.css';

/**
 * The answer is a `ReactNode`, so it can be a plain string or, where it needs a link or emphasis,
 * a fragment.
 */
type Question = readonly [question: string, answer: ReactNode];

/**
 * Entries with JSX are created once, when the module loads, and reused in every render, so they
 * can't depend on props or services.
 */
const GENERAL: Question[] = [
  [
    'What can I order?',
    'Almost everything that your store sells. Tobacco, lottery tickets, gift cards and prescriptions are sold in the store only.',
  ],
  [
    'How do I ask for something special?',
    'Add a note to the item: “green bananas, please” or “sliced thin”. Your shopper reads it at the shelf.',
  ],
  [
    'How fresh will my groceries be?',
    'As fresh as if you had picked them yourself. Fruit, vegetables, meat and fish are chosen on the day of your order, and frozen food comes last.',
  ],
  [
    'What happens when an item is out of stock?',
    'If you allow substitutions, your shopper picks the closest match and never charges more for the same amount. Otherwise the item is left out, and you do not pay for it.',
  ],
  [
    'Do my lists from the Dunmore website carry over?',
    'No. Lists that you keep on the website stay there. You can save new ones here from your cart.',
  ],
  [
    'Can I use digital coupons?',
    <>
      Yes. Coupons that you have clipped here or at <SiteLink path="rewards">Gather & Gain Rewards</SiteLink> are taken
      off when your order is complete.
    </>,
  ],
  [
    'How do I earn and use my rewards?',
    'Sign in with the account that your rewards card belongs to. You earn points with every order, and can spend them at the checkout.',
  ],
  [
    'Can I add products to an order that I have placed?',
    'Yes, until your shopper begins. Open the order in your order history and choose what to add.',
  ],
];

/**
 * The fee and the times are described without figures, because they depend on the order and the
 * store.
 */
const PICKUP: Question[] = [
  ['What does pickup cost?', 'The cart shows the fee for your order before you pay.'],
  ['When can I pick up my order?', 'At the times that your store offers. You choose one before the checkout.'],
  [
    'What if I miss my pickup time?',
    'Call your store. It keeps your order until it closes that day, and can agree on another time with you.',
  ],
];

const DELIVERY: Question[] = [
  [
    'What does delivery cost?',
    <>
      The <strong>delivery fee</strong> depends on the time that you choose. A <strong>service fee</strong> covers
      picking and packing. The cart shows both before you pay.
    </>,
  ],
  ['When do you deliver?', 'Every day, at the times that are offered for your address.'],
  [
    'Whom do I call about a delivery?',
    'The confirmation of your order has the number of the people who are bringing it.',
  ],
  ['Who brings my order?', 'A shopper of Trellisco, who picks it in your Dunmore store.'],
  ['Do I tip?', 'A tip is welcome, never expected. All of it goes to the person who delivers.'],
  [
    'What if nobody is home?',
    'You can allow your shopper to leave the order at the door. Otherwise they call you and, if they cannot reach you, take it back to the store.',
  ],
];

/**
 * `Questions` is declared further down as a constant. That works because it is read when the page
 * renders, after the whole module has run.
 */
export function FaqPage() {
  return (
    <div className="view footer-page faq">
      <h1>Dunmore To-Go FAQs</h1>
      <h2 className="visually-hidden">General FAQs</h2>
      <Questions list={GENERAL} />
      <h2>Pickup FAQs</h2>
      <Questions list={PICKUP} />
      <h2>Delivery FAQs</h2>
      <Questions list={DELIVERY} />
    </div>
  );
}

/**
 * The question doubles as the React key, so it must be unique within its list. The keyed
 * `Fragment` adds no element of its own, which leaves the headings and paragraphs as direct
 * children of the page's `div`.
 */
const Questions = ({ list }: { list: Question[] }) =>
  list.map(([question, answer]) => (
    <Fragment key={question}>
      <h3>{question}</h3>
      <p>{answer}</p>
    </Fragment>
  ));
