import type { Page } from 'playwright-core'

interface Watch {
  changes: number
  movesUnderWay: number
}

/** Call after the page has loaded. */
export async function watchHistory(page: Page) {
  const watch = await page.evaluateHandle(() => {
    const watch: Watch = { changes: 0, movesUnderWay: 0 }
    const go = history.go.bind(history)
    history.go = (steps) => {
      watch.movesUnderWay++
      go(steps)
    }
    addEventListener(
      'popstate',
      () => {
        watch.changes++
        watch.movesUnderWay = Math.max(0, watch.movesUnderWay - 1)
      },
      true,
    )
    return watch
  })

  /** Timers fire in order, so a longer one of the page's own ends after all that the overlays have set. */
  const rest = () =>
    watch.evaluate(async (watch) => {
      for (let seen = -1; seen !== watch.changes || watch.movesUnderWay > 0; ) {
        seen = watch.changes
        await new Promise((done) => setTimeout(done, 100))
      }
    })

  const press = async (move: () => Promise<unknown>) => {
    await rest()
    await move()
    await rest()
  }

  return {
    /** The browser's buttons, pressed as a person would: not within a blink of the last change. */
    back: () => press(() => page.goBack()),
    forward: () => press(() => page.goForward()),
    /** How many overlay entries lie on the page's own, once the history has come to rest. */
    async overlayEntries() {
      await rest()
      return page.evaluate<number>('history.state.drawerId ? history.state.under.length + 1 : 0')
    },
  }
}

/** No link leads to many of the pages, so the history is moved under the running panel. */
export async function moveTo(tab: Page, address: string) {
  await tab.evaluate((address) => {
    history.pushState(null, '', address)
    dispatchEvent(new PopStateEvent('popstate'))
  }, address)
}
