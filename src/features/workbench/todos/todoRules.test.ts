/*
 * Checks the to-do rules on plain objects: which buttons a card and the detail page offer to whom,
 * the order of the form's checks, and the body that is saved. The users are named by their part,
 * creator, doer or other, so each table row reads as a case.
 */
import { expect, test } from 'vitest'
import type { TodoItem } from '@/api/types/workbench'
import { cardOffers, detailOffers, newTodo, todoBody, todoProblem } from './todoRules'

/**
 * Unless a case says otherwise, the to-do is stored, unclaimed and has a responsible person. The
 * title and content carry blanks to be trimmed.
 */
const todo = (fields: Partial<TodoItem>): TodoItem => ({
  ...newTodo(),
  id: '9',
  employeeId: 'creator',
  responsibleEmployeeId: 'doer',
  title: ' 寄色卡 ',
  content: '三本\n',
  estimatedCompletionDate: '2026-03-05 08:07',
  ...fields,
})

/**
 * Turns the flags into the names of those that are true, in the order in which the rules list
 * them.
 */
const offered = (offers: Record<string, boolean>) =>
  Object.keys(offers).filter((name) => offers[name])

// The text '3' has to count as the number 3. Following up is open to the creator too, but
// completing only to the doer.
test.each([
  [1, 'other', true, ['claim']],
  [1, 'other', false, []],
  [3, 'creator', true, ['followUp']],
  ['3', 'doer', false, ['complete', 'followUp']],
  [4, 'doer', true, ['history']],
  [7, 'other', true, ['history']],
])('the card of status %j offers %s (may claim: %s) %j', (status, user, mayClaim, names) => {
  expect(offered(cardOffers(todo({ status }), user, mayClaim))).toEqual(names)
})

// A to-do without an id offers nothing but editing, even to its creator. The doer may close a
// running one but not edit it.
test.each([
  [{ id: '' }, 'creator', ['edit']],
  [{ status: 1 }, 'creator', ['edit', 'close', 'remove']],
  [{ status: 3 }, 'doer', ['close']],
  [{ status: 3 }, 'other', []],
  [{ status: 4 }, 'creator', ['remove']],
  [{ status: '7' }, 'doer', []],
])('the page of %j offers %s %j', (fields, user, names) => {
  expect(offered(detailOffers(todo(fields), user))).toEqual(names)
})

test('the checks come in the order of the form', () => {
  const blank = { title: ' ', content: ' ', estimatedCompletionDate: null }
  expect(todoProblem(todo(blank))).toBe('请填写标题')
  expect(todoProblem(todo({ ...blank, title: 'a' }))).toBe('请填写内容')
  expect(todoProblem(todo({ estimatedCompletionDate: null }))).toBe('请选择预计完成时间')
})

test('a save trims, adds the seconds once, and starts a to-do that has someone to do it', () => {
  const body = todoBody(todo({}))
  expect(body).toMatchObject({
    title: '寄色卡',
    content: '三本',
    status: 3,
    estimatedCompletionDate: '2026-03-05 08:07:00',
  })
  // Saving a body again must change nothing: its date already has seconds, and a second ':00'
  // would spoil it.
  expect(todoBody(body)).toEqual(body)
  // Without a responsible person the status stays 1, and null is sent as an empty text.
  expect(todoBody(todo({ responsibleEmployeeId: null }))).toMatchObject({
    status: 1,
    responsibleEmployeeId: '',
  })
})
