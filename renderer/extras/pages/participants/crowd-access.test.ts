import { expect, it } from 'vitest';
import { buildCrowdTicketAccess, buildCrowdTicketRules, parseCrowdTicketAccess } from './crowd-access';

it.each([
  ['', '', []],
  [
    '7',
    '1,2',
    [
      { crowd_id: '1', ticket_ids: '7' },
      { crowd_id: '2', ticket_ids: '7' },
    ],
  ],
  [
    '[{"crowd_id":3,"ticket_ids":"8"},{"crowd_id":4}]',
    '1',
    [
      { crowd_id: '3', ticket_ids: '8' },
      { crowd_id: '4', ticket_ids: '' },
    ],
  ],
])('reads who may open the pages from %j and %j', (auth_meeting_ticket, auth_crowd, access) => {
  expect(parseCrowdTicketAccess({ auth_meeting_ticket, auth_crowd })).toEqual(access);
});

it('keeps the groups that have a ticket', () => {
  const crowds = [
    { opid: 1, name: '嘉宾', ticket_ids: '7,8' },
    { opid: 2, name: '观众', ticket_ids: '9' },
  ];
  const tickets = [7, 8, 9].map((opid) => ({ opid, name: `票${opid}` }));
  const rules = buildCrowdTicketRules({ auth_crowd: '1,5', auth_meeting_ticket: '7,8' }, crowds, tickets);
  expect(rules.map(({ ticketList, ticket_checked }) => [ticketList.length, ticket_checked])).toEqual([
    [2, ['7', '8']],
    [1, []],
  ]);
  const stored = buildCrowdTicketAccess(rules);
  expect(stored).toEqual({ auth_crowd: '', auth_meeting_ticket: '[{"crowd_id":"1","ticket_ids":"7,8"}]' });
  expect(buildCrowdTicketAccess([{ opid: '1', ticket_checked: [] }]).auth_meeting_ticket).toBe('');
});
