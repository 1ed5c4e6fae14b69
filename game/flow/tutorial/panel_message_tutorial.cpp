#include "game/flow/tutorial/panel_message_tutorial.h"

#include "engine/ui/text.h"
#include "game/core/helpers/component_holder.h"
#include "game/flow/tutorial/panel_tutorial.h"

DESCRIBE(PanelMessageTutorial, FIELDS(panel, textMessage, buttonContinue) OPERATIONS(OnContinueClicked))

void PanelMessageTutorial::SetText(const std::string& text, float) { textMessage->SetText(text); }
void PanelMessageTutorial::Show(bool showButtonContinue) { buttonContinue->SetActive(showButtonContinue); }
void PanelMessageTutorial::Hide() {}
void PanelMessageTutorial::SetPosition(Vec3 position, bool) { GetNode()->SetPosition(position); }
void PanelMessageTutorial::OnContinueClicked() {
  if (const auto overlay = PanelTutorial::Shown()) overlay->OnContinueClicked();
}
