import { tellPassword } from './password'
import { staff } from './staff'

/** The way of the cocoa from the farmer to the lorry, as each of these people walks a part of it. */
const people = [
  {
    role: 'Driver',
    email: staff.driver.email,
    steps: [
      '“At the Facility”, “Pick Up Barrels”: tap some of the tags below, confirm, and leave.',
      '“In the Field”, “Visit Farmer”: choose anybody, and deliver the barrels.',
      '“Pick Up Barrels”, “Filled”: tap them again. All this goes without a network too.',
      '“Generate GRN”: name a price, sign with the mouse, and print. The note comes out below.',
      'Leave the farmer and the field. “At the Facility”, “Return Barrels”, “Filled”.',
    ],
  },
  {
    role: 'Agent',
    email: staff.agent.email,
    steps: [
      'Do all that drivers do, and judge the cocoa at the farmer.',
      '“Pick Up Barrels”, “Filled”: say whether it is good or fair.',
      '“Pick Up Barrels”, “Rejected”: refuse what is bad, and say why.',
    ],
  },
  {
    role: 'Operator',
    email: staff.operator.email,
    steps: [
      '“Need to be checked in”, “Filled”: weigh what the driver brought, some 40 kg a barrel.',
      '“Need quality control”: judge it. Then it ferments for two days, as others have already.',
      '“Batches”, “+”: choose a tumbler, and tap barrels that are ready.',
      'Open a batch and move it on: from the tumbler to a table, then into jute bags. Each bag gets a tie from the codes below.',
      '“Shipment”, “+”: add jute bags, and mark it as shipped. The lorry leaves.',
    ],
  },
  {
    role: 'Supervisor',
    email: staff.supervisor.email,
    steps: [
      'Do all that operators do.',
      '“Escalated”: decide about cocoa that somebody had doubts about.',
      'In the menu, “Manage NFC tags”: register a barrel, and write its tag onto a blank one.',
    ],
  },
  {
    role: 'Both',
    email: staff.both.email,
    steps: ['Be driver and operator in turn: “Profile & Settings” in the menu changes the role.'],
  },
]

/** What newcomers can try, and how they sign in. */
export const guide = () => ({ signIn: `Sign in with ${tellPassword()} as`, people })
