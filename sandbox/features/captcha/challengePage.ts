/**
 * The captcha page, which the app shows in an iframe or a web view. The page sends the app two messages. The first is
 * `{ kind: "ready" }`. The second is the outcome: its `kind` is "token", "cancel", "expired" or "error". A "token"
 * message also contains the `token`. A web view receives each message as JSON text.
 */
export const challengePage = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Are you human?</title>
<style>
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; font: 16px/1.4 sans-serif; color: #333 }
  main { box-sizing: border-box; width: min(300px, 100vw - 32px); padding: 20px; background: #fff; border: 1px solid #ddd; border-radius: 8px; box-shadow: 0 2px 12px #0002 }
  label { display: flex; align-items: center; gap: 12px; padding: 8px 0 20px; cursor: pointer }
  input { width: 24px; height: 24px; margin: 0 }
  button { border: 0; padding: 0; background: none; color: dodgerblue; font: inherit; cursor: pointer }
</style>
<main>
  <label><input type="checkbox" id="human"> I am human</label>
  <button type="button" id="cancel">Cancel</button>
</main>
<script>
  const sendMessage = (message) =>
    window.ReactNativeWebView
      ? window.ReactNativeWebView.postMessage(JSON.stringify(message))
      : (window.opener ?? window.parent).postMessage(message, '*');
  const fetchOutcome = () =>
    fetch('answers' + location.search, { method: 'POST' })
      .then((response) => response.json())
      .catch(() => ({ kind: 'error' }));

  document.getElementById('human').onchange = async () => sendMessage(await fetchOutcome());
  document.getElementById('cancel').onclick = () => sendMessage({ kind: 'cancel' });
  sendMessage({ kind: 'ready' });
</script>
</html>
`;
