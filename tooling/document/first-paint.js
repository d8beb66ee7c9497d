// Runs in the head, before anything is drawn: the chosen theme, and the splash in a tab that has not seen it.
;(function () {
  var root = document.documentElement
  var theme = null
  try {
    theme = localStorage.getItem('theme')
    if (!sessionStorage.getItem('splash-shown')) root.setAttribute('data-splash', '')
  } catch (_blocked) {}
  var dark = theme === 'dark' || (theme !== 'light' && matchMedia('(prefers-color-scheme: dark)').matches)
  root.classList.add(dark ? 'dark' : 'light')
})()
