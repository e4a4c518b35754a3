/** Works a list page: its rows, its filter bar and its filter popup. */
import { expect } from '@playwright/test'
import type { App } from './app'

/** The record cards of the page in front; with a text, those that show it. */
export const rows = (app: App, text?: string | RegExp) =>
  app.top.getByRole('article').filter({ hasText: text })

/** Taps a button on the card with this text. */
export const press = (app: App, card: string, name: string) =>
  rows(app, card).first().getByRole('button', { name, exact: true }).click()

export const menuTitles = (app: App) => app.top.locator('.filter-bar__titles button')

/** Opens the menu with this title and taps each text in turn. */
export async function filterBy(app: App, title: string, ...taps: string[]) {
  await menuTitles(app).getByText(title, { exact: true }).click()
  for (const text of taps) {
    await app.top.locator('.filter-bar__panel').getByText(text, { exact: true }).last().click()
  }
}

export async function search(app: App, text: string) {
  await app.top.getByRole('searchbox').fill(text)
  await app.top.getByRole('searchbox').press('Enter')
}

export const filterPopup = (app: App) => app.top.locator('.screen-popup')

export async function applyFilterPopup(app: App) {
  await filterPopup(app).getByRole('button', { name: '确定' }).click()
  await expect(filterPopup(app)).toBeHidden()
}

/** Scrolls to the foot of the list, which asks for its next page. */
export const scrollToEnd = (app: App) =>
  app.top.getByRole('main').evaluate((main) => main.scrollTo(0, main.scrollHeight))

/** Taps an action that a swipe reveals on the row with this text. */
export async function swipe(app: App, text: string, action: string) {
  const cell = app.top.locator('.van-swipe-cell').filter({ hasText: text })
  await cell.getByRole('button', { name: action }).dispatchEvent('click')
}
