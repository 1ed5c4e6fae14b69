#include "game/home/home_bottom_manager.h"

DESCRIBE(HomeBottomManager, OPERATIONS(OnClickBottomButton) INTERFACE)

void HomeBottomManager::OnCreate() {
  if (!*instance) instance = Ref<HomeBottomManager>(this);
}
void HomeBottomManager::OnClickBottomButton(int id) { _currentID = id; }
