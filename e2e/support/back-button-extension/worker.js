// Lets code outside the worker send the active tab one step back in its history.
self.pressBack = async () => {
  const [tab] = await chrome.tabs.query({ active: true })
  await chrome.tabs.goBack(tab.id)
}
