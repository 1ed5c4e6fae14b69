#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"

class Camera;
class Canvas;
class Graphic;
class Text;
namespace DailyReward {
struct RewardData;
}
namespace DynamicReward {
struct RewardData;
}

ENUM(eDirection, Left, Right, Top, Bottom)

// What screens do with their panels, pictures and texts all the time. All motion runs on unscaled time, except DoAnimationFade.
class ExtensionMethods {
 public:
  // ---------------------------------------------------------------- panels
  // A panel rests between the anchors posMin and posMax of its parent, and slides by whole sizes of that parent.
  static constexpr float offset = 1;
  static void Show(Ref<Node> rect, eDirection direction, Vec2 posMin, Vec2 posMax, Action<> callback = nullptr, std::optional<Curve> curve = {},
                   Ease ease = Ease::OutCirc, float duration = 0.4f, float delay = 0);
  static void Hide(Ref<Node> rect, eDirection direction, Vec2 posMin, Vec2 posMax, Action<> callback = nullptr, Ease ease = Ease::InCirc,
                   std::optional<Curve> curve = {}, float delay = 0, float duration = 0.4f);   // it stays active
  static void HideNoAnim(Ref<Node> rect, eDirection direction, Vec2 posMin, Vec2 posMax);
  static void GoBack(Ref<Node> rect, Vec2 posMin, Vec2 posMax, float duration, Ease ease);
  static void MoveAlitte(Ref<Node> rect, eDirection direction, Vec2 posMin, Vec2 posMax, float duration, Ease ease, float off,
                         std::optional<Curve> curve = {});
  static void ShowByScale(Ref<Node> rect, float delay = 0);
  static void HideByScale(Ref<Node> rect, float delay = 0);

  template <class T>
  static void StopAnimation(const Ref<T>& target, bool complete = false) {
    TweenGroup running = tween::Of(target);
    complete ? running.Complete() : running.Kill();
  }

  static void UpdateAnchorPosY(Ref<Node> rect, float y);   // lowers it by y
  static void SetLeft(Ref<Node> rect, float left);
  static void SetRight(Ref<Node> rect, float right);
  static void SetTop(Ref<Node> rect, float top);
  static void SetBottom(Ref<Node> rect, float bottom);

  // ---------------------------------------------------------------- pictures and texts (extension_methods_graphics.cpp)
  static void ShowByFade(Ref<Graphic> graphic, float delay = 0);
  static void HideByFade(Ref<Graphic> graphic, float delay = 0);
  static void DoAnimationFade(Ref<Graphic> graphic, float alpha = 1, float animationDuration = 0.3f, float delay = 0, Ease ease = Ease::OutQuad,
                              Action<> callback = nullptr);
  static void SetAlpha(Ref<Graphic> graphic, float alpha);
  static void SetColorWithOutAlpha(Ref<Graphic> graphic, Colour colour);
  static Colour GetColorWithAlpha(Colour colour, float alpha) { return colour.WithAlpha(alpha); }
  static Colour GetDarkerColor(Colour colour, float darkness = 0.6f) { return (colour * darkness).WithAlpha(colour.a); }
  static Ref<Canvas> AddCanvasComponent(Ref<Node> node);
  static void RemoveCanvasComponent(Ref<Node> node);
  static void SetOverrideSorting(Ref<Canvas> canvas, int order);
  static RoutineHandle DoAnimationIncreaseTextValue(Ref<Text> text, int startValue, int endValue, float duration = 1.1f);   // counts up

  // ---------------------------------------------------------------- where a camera shows things (extension_methods_graphics.cpp)
  static Vec2 WorldToCanvasPosition(Vec3 position, Ref<Node> canvasRect, Ref<Camera> camera);   // from the rectangle's pivot
  static float PixelsPerUnit(Ref<Camera> camera);                                               // of one without perspective; else as near as it sees
  static float UnitsPerPixel(Ref<Camera> camera) { return 1 / PixelsPerUnit(camera); }

  // ---------------------------------------------------------------- waits
  static RoutineHandle WaitForFrame(Ref<Component> target, int frameCount = 1, Action<> callback = nullptr);
  static RoutineHandle WaitUntil(Ref<Component> target, std::function<bool()> predicate, Action<> callback = nullptr);
  static void StopRunningRoutine(Ref<Component> owner, RoutineHandle& routine);

  // ---------------------------------------------------------------- lists, rewards, texts
  template <class T>
  static bool IsNullOrEmpty(const List<T>& list) {
    return !list || list.Empty();
  }
  template <class T>
  static void Shuffle(const List<T>& list) {
    GameRandom().Shuffle(list.All());
  }
  template <class T>
  static std::string Print(const List<T>& list) {   // logs it, and gives what it logged
    if (!list) return "";
    std::vector<std::string> texts;
    for (const T& entry : list) {
      if constexpr (requires { entry.ToString(); })
        texts.push_back(entry.ToString());
      else
        texts.push_back(ToText(entry));
    }
    const std::string text = Format("List count: {0} | ", list.Count()) + Join(texts, ",");
    Log::Info(text);
    return text;
  }
  static List<DailyReward::RewardData> ConvertGESToQbReward(const List<DynamicReward::RewardData>& rewards);   // no list when there are none
  static void CopyToClipboard(const std::string& text);
  static std::string GetNameOfLevel(const std::string& text);   // what follows "Level_0"
  static void LogCustom(const std::string& message, const std::string& featureName, const std::string& colorString = "white",
                        LogLevel logType = LogLevel::Info);

  // ---------------------------------------------------------------- a ring of six cells, 1 where it is taken
  static std::vector<int> V2ToPieceData(int x, int y);   // x cells from cell y on
  static bool CheckComplete(const std::vector<int>& cells);
  static bool CanAdd(const std::vector<int>& a, const std::vector<int>& b);
  static std::vector<int> Add(const std::vector<int>& a, const std::vector<int>& b);
};

class TranformExtensions {
 public:
  static void DestroyChildren(Ref<Node> node);
};

class SceneObjectExtensions {
 public:
  static void SetLayerRecursively(Ref<Node> node, int layer) { node->SetLayerOfAll(layer); }
};
