// Inlined in every page's head: the browser offers to install only once, often before the panel's code has loaded.
;(function () {
  var state = window.__vorlaInstall || { prompt: null, installed: false }
  window.__vorlaInstall = state

  function announce() {
    window.dispatchEvent(new Event('vorla:install'))
  }

  window.addEventListener('beforeinstallprompt', function (event) {
    event.preventDefault()
    state.prompt = event
    announce()
  })

  window.addEventListener('appinstalled', function () {
    state.prompt = null
    state.installed = true
    announce()
  })
})()
