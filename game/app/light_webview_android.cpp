/*
 * One shared object, built at the first call, passes addresses on to Links.
 */
#include "game/app/light_webview_android.h"

#include "engine/device/links.h"

LightWebviewAndroid& LightWebviewAndroid::instance() {
  static LightWebviewAndroid webView;
  return webView;
}

void LightWebviewAndroid::open(const std::string& url, CloseMode) { Links::Open(url); }
