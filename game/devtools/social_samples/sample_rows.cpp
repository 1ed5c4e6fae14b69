/*
 * Turns a pattern node into list rows: callers clear the container, add a copy per entry, then
 * fill, bind or hide the copy's parts.
 */
#include "game/devtools/social_samples/sample_rows.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/online/user_manager.h"

void SampleRows::Clear(const Ref<Node>& container) {
  for (const Ref<Node>& row : container->Children()) DestroyNow(row);
}

Ref<Node> SampleRows::Add(const Ref<Node>& pattern, const Ref<Node>& container) {
  const Ref<Node> row = Clone(pattern, container);
  // The pattern may itself be switched off, and its copy with it.
  row->SetActive(true);
  return row;
}

void SampleRows::Show(const Ref<Node>& row, const std::string& part, const std::string& text) {
  row->Find(part)->TryGetBelow<Text>(Node::Hidden::Included)->SetText(text);
}

void SampleRows::Bind(const Ref<Node>& row, const std::string& button, Action<> action) {
  auto& click = row->Find(button)->Get<Button>()->onClick;
  click.Clear();
  click.Add(std::move(action));
}

void SampleRows::Hide(const Ref<Node>& row, const std::string& part) { row->Find(part)->SetActive(false); }

// Gives "" when nobody is signed in as well as when the field is empty, so a caller can't tell the
// two apart.
std::string SampleRows::OfPlayer(const std::string& field) { return *UserManager::CurrentUser ? UserManager::CurrentUser->Get(field).Text() : ""; }
