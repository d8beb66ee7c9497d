// Inlined in every page's head, in syntax old enough for a browser that cannot even parse the panel.
// It reports errors by itself until core/telemetry/client-errors.ts claims them.
;(function () {
  // Keyed by kind and shortened message, and kept after sending, so an error that repeats is
  // recorded once a page.
  var seen = {}

  // Turns whatever the action throws into the fallback: where storage is blocked, the device's id
  // becomes 'early' and the report still goes out.
  function quietly(action, fallback) {
    return function (event) {
      try {
        return action(event)
      } catch (_error) {
        return fallback
      }
    }
  }

  function note(kind, text, source, line, column) {
    var message = String(text || 'unknown').slice(0, 300)
    // Ten may wait at a time; sending empties the list and makes room again.
    if (seen[kind + message] || window.__vorlaEarlyErrors.length >= 10) return
    seen[kind + message] = true
    window.__vorlaEarlyErrors.push({ k: kind, m: message, s: source, l: line, c: column })
  }

  function deviceId() {
    var id = localStorage.getItem('vorla:anon')
    if (id) return id
    id = 'e' + Date.now().toString(36) + Math.random().toString(36).slice(2)
    localStorage.setItem('vorla:anon', id)
    return id
  }

  function visitId() {
    // With no stored session, JSON.parse gives null, reading its id throws, and the wrapper in
    // send answers 'early'.
    return JSON.parse(sessionStorage.getItem('vorla:session')).id || 'early'
  }

  function propsOf(error) {
    var props = { message: error.m, kind: error.k, early: true }
    // Keeps the bare file name: '/assets/a.js?v=1' becomes 'a.js'.
    if (error.s) props.source = String(error.s).split('?')[0].split('/').pop()
    if (typeof error.l === 'number') props.line = error.l
    if (typeof error.c === 'number') props.col = error.c
    return props
  }

  var send = quietly(function () {
    if (window.__vorlaErrorsClaimed || !window.__vorlaEarlyErrors.length || !navigator.sendBeacon) return
    var ts = Date.now()
    var anonId = quietly(deviceId, 'early')()
    var sessionId = quietly(visitId, 'early')()
    var path = location.pathname || '/'
    // splice(0) empties the list while reading it, so a pagehide that follows a hidden tab finds
    // nothing left to send.
    var events = window.__vorlaEarlyErrors.splice(0).map(function (error) {
      return { name: 'client_error', ts: ts, anonId: anonId, sessionId: sessionId, path: path, props: propsOf(error) }
    })
    // A beacon to another origin may carry text/plain without a preflight request.
    var body = new Blob([JSON.stringify({ source: 'kesh', events: events })], { type: 'text/plain' })
    navigator.sendBeacon(__EVENTS_URL__, body)
  })

  var onError = quietly(function (event) {
    if ('message' in event) note('error', event.message, event.filename, event.lineno, event.colno)
  })

  var onRejection = quietly(function (event) {
    var reason = event.reason
    note('unhandledrejection', reason && reason.message ? reason.name + ': ' + reason.message : reason)
  })

  quietly(function () {
    // The list must exist before the listeners, since note reads its length.
    window.__vorlaEarlyErrors = []
    window.addEventListener('error', onError)
    window.addEventListener('unhandledrejection', onRejection)
    window.addEventListener('pagehide', send)
    document.addEventListener('visibilitychange', function () {
      if (document.visibilityState === 'hidden') send()
    })
    setTimeout(send, 10000)
  })()
})()
