#pragma once

#include "engine/scene/component.h"

class Text;

namespace KVTGameEvent {

// How scheduled events sell something.
struct IGameEventIAPManager {
  virtual ~IGameEventIAPManager() = default;
  virtual void UpdateLocalizationPrice(Ref<Text> priceText, const std::string& purchaseID) = 0;
  virtual void PurchaseIAP(const std::string& purchaseID, Action<> onPurchaseSucceeded) = 0;
};

class GEIAP_Adapter : public Component {
  COMPONENT(GEIAP_Adapter, Component)

 public:
  virtual Ref<IGameEventIAPManager> InitDelegate() { return nullptr; }
};

class GEIAP_VormelLibsAdapter : public GEIAP_Adapter, public IGameEventIAPManager {
  COMPONENT(GEIAP_VormelLibsAdapter, GEIAP_Adapter)

 public:
  Ref<IGameEventIAPManager> InitDelegate() override { return this; }
  void UpdateLocalizationPrice(Ref<Text> priceText, const std::string& purchaseID) override;
  void PurchaseIAP(const std::string& purchaseID, Action<> onPurchaseSucceeded) override;
};

// Makes a button of an event's screen buy a product. It asks once for the store's price, which comes as soon as there is a store.
class GameEventIAPButton : public Component {
  COMPONENT(GameEventIAPButton, Component)

 public:
  void AutoFetchLocalizationPrice();
  void OnBuyButtonClicked();
  void CallBackPurchaseSucceeded();
  const List<std::string>& GetChoices() const { return _choices; }

  Ref<Text> PriceText;
  std::string Id;   // in the catalogue
  std::string DefaultPrice;
  Event<> OnPurchaseSucceeded;   // gives what it sells

 protected:
  void OnEnable() override;
  void OnStart() override;

 private:
  void FetchLocalizationPrice();

  List<std::string> _choices;
  int choiceIndex = 0;
  bool _fetchedLocalizationPrice = false;
};

struct GameEventIAPManager {
  static Ref<GEIAP_Adapter> InitWithAdapter(Ref<GEIAP_Adapter> adapter, Ref<Node> atTransform, bool isRunTime);
  static void SetDelegate(Ref<IGameEventIAPManager> delegate);   // answers the buttons that asked before

  static void UpdateLocalizationPrice(Ref<GameEventIAPButton> button);
  static void PurchaseIAP(Ref<GameEventIAPButton> button);
};

}   // namespace KVTGameEvent
