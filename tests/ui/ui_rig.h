#pragma once

#include "engine/scene/assets.h"
#include "tests/rig/rig.h"

// Opens pages: a canvas with what a test needs on it, or one of tests/ui/pages.
class UiRig : public Rig {
 public:
  Ref<Node> Open(const std::string& inside) {
    WriteAsset("page.xml", R"(<Canvas name="Page" with="GraphicRaycaster">)" + inside + "</Canvas>");
    return OpenPage("page");
  }
  Ref<Node> OpenPage(const std::string& path) {
    const Ref<Node> original = Assets::Load<Node>(path);
    page = Clone(original);
    page->SetName(original->Name());
    Frames(2);
    return page;
  }

  Ref<Node> page;   // the last one

 protected:
  void SetUp() override {
    Rig::SetUp();
    std::vector<std::string> folders = Assets::Folders();
    folders.push_back("tests/ui/pages");
    Assets::SetFolders(folders);
  }
};
