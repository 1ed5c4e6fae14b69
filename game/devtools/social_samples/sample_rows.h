#pragma once

#include "engine/scene/component.h"

// The lists of the social samples: rows copied from a pattern, whose parts are found by their names.
struct SampleRows {
  static void Clear(const Ref<Node>& container);
  static Ref<Node> Add(const Ref<Node>& pattern, const Ref<Node>& container);
  static void Show(const Ref<Node>& row, const std::string& part, const std::string& text);
  static void Bind(const Ref<Node>& row, const std::string& button, Action<> action);   // in place of what it did
  static void Hide(const Ref<Node>& row, const std::string& part);

  static std::string OfPlayer(const std::string& field);   // from the document of who is signed in
};
