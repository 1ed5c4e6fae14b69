#pragma once

#include "engine/ui/graphics/graphic.h"
#include "engine/ui/layout/layout.h"

struct SpriteSet;
namespace gpu {
struct TextLayout;
}

ENUM(TextAlign, Left, Centre, Right)
ENUM(TextPlace, Top, Middle, Bottom)

// A text in one of the styles of assets/settings/text-styles. Tags change pieces of it:
//   <color=#FFD61F> <alpha=#80> <size=50%> <b> <style="Name"> ... with </color> and so on; <sprite name="E">, <sprite index=0>,
//   <space=-1em>, <voffset=0.3em>, <br>
// Texts written by players are plain: tags show as they were written.
// Unless autoSize is off it shrinks, down to half its size, until it fits its rectangle.
class Text : public Graphic, public LayoutSource {
  COMPONENT(Text, Graphic)

 public:
  const std::string& GetText() const { return text; }
  void SetText(std::string next) { SetSizing(text, std::move(next)); }
  void SetText(int number) { SetText(ToText(number)); }
  std::string ShownText() const;   // without tags

  const std::string& Style() const { return style; }
  void SetStyle(std::string next) { SetSizing(style, std::move(next)); }
  float FontSize() const;                                   // the largest it may have
  void SetFontSize(float next) { SetSizing(size, next); }   // 0: that of the style
  bool AutoSize() const { return autoSize; }
  void SetAutoSize(bool on) { SetSizing(autoSize, on); }
  void SetMinSize(float next) { SetSizing(minSize, next); }
  Vec4 Margins() const { return margins; }
  void SetMargins(Vec4 leftTopRightBottom) { SetSizing(margins, leftTopRightBottom); }
  void SetLineSpacing(float next) { SetSizing(lineSpacing, next); }
  void SetWrap(bool on) { SetSizing(wrap, on); }
  void SetBold(bool on) { SetSizing(bold, on); }
  void SetAlign(TextAlign next) { align = next; }
  void SetPlain(bool on) { SetSizing(plain, on); }
  void SetSprites(Shared<SpriteSet> next) { SetSizing(sprites, std::move(next)); }

  Vec2 PreferredSize(float width = 1e9f) const;   // what it needs when it may be as wide as that
  Vec2 ShownSize() const;                         // what it takes up now
  float ShownFontSize() const;                    // after shrinking
  int LineCount() const;
  bool IsFromRight() const;   // Hebrew or Arabic

  void Draw(gpu::Painter& painter, const gpu::Paint& paint) const override;
  LayoutSize Measure(LayoutAxis axis) const override;

 private:
  std::string CheckStyle();
  struct Laid;
  const Laid& Lay() const;                   // how it is to be laid out,
  const gpu::TextLayout& Arranged() const;   // and where each character is now

  std::string text, style = "body";
  float size = 0, minSize = 0, lineSpacing = 1;   // minSize 0: half the size, or three quarters of it for a name in one line
  bool autoSize = true, wrap = true, bold = false, plain = false;
  TextAlign align = TextAlign::Centre;
  TextPlace place = TextPlace::Middle;
  Vec4 margins;   // left, top, right, bottom
  Shared<SpriteSet> sprites;
  mutable std::shared_ptr<Laid> laid;
};
