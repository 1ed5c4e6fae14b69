/*
 * Static helpers for colours, letter numbering, turning integer grids and writing a support mail.
 * None of them keeps state between calls. The grid functions return a new matrix and leave their
 * argument alone.
 */
#include "game/core/helpers/utilities.h"

#include "engine/device/links.h"
#include "engine/scene/assets.h"

// Where players' mails go.
struct SupportSettings {
  std::string mailAddress;
  RECORD(SupportSettings)
};
DESCRIBE(SupportSettings, FIELDS(mailAddress))

namespace VormelLibs {

Colour Utilities::CreateRandomColor() { return {LooksRandom().Unit(), LooksRandom().Unit(), LooksRandom().Unit(), 1}; }

Colour Utilities::ConvertToGrayScale(Colour color) {
  // The weights add up to 1, so white stays white and no channel sum leaves the range of the
  // input.
  const float light = 0.299f * color.r + 0.587f * color.g + 0.114f * color.b;
  return {light, light, light, color.a};
}

std::string Utilities::IntToLetters(int value) {
  std::string letters;
  // There is no digit for zero, hence the minus 1 in both places. 28 gives 27 % 26 = 1, "B", then
  // 27 / 26 = 1 gives "A" in front: "AB". Zero and negative values give an empty text.
  for (; value > 0; value = (value - 1) / 26) letters.insert(letters.begin(), static_cast<char>('A' + (value - 1) % 26));
  return letters;
}

Utilities::Matrix Utilities::RotateMatrix(const Matrix& matrix, bool clockwise) {
  // The width comes from the first row, so all rows must be equally long. An empty matrix stays
  // empty.
  const size_t height = matrix.size(), width = height ? matrix[0].size() : 0;
  Matrix turned(width, std::vector<int>(height));
  // For rows {1,2},{3,4}, clockwise gives {3,1},{4,2} and the other way gives {2,4},{1,3}.
  for (size_t i = 0; i < width; i++)
    for (size_t j = 0; j < height; j++) turned[i][j] = clockwise ? matrix[height - 1 - j][i] : matrix[j][width - 1 - i];
  return turned;
}

Utilities::Matrix Utilities::GetRotatedMatrix(int rotate, const Matrix& matrix) {
  const Matrix turned = rotate == 1   ? RotateMatrix(RotateMatrix(matrix))
                        : rotate == 2 ? RotateMatrix(matrix, false)
                        : rotate == 3 ? RotateMatrix(matrix)
                                      : matrix;
  for (const auto& row : turned) {
    std::string text;
    // Only the log reduces cells to 1 and 0; the returned matrix keeps its values.
    for (const int cell : row) text += cell == 1 ? '1' : '0';
    Log::Info(text);
  }
  return turned;
}

void Utilities::SendEmail(const std::string& subject, const std::string& userId, bool adsStatus) {
  const DeviceFacts& device = Device::Facts();
  // The blank lines leave the player room to write above the device facts.
  const std::string body = "\n\n\n\n\n\nApp name: " + device.productName + "\nVersion: " + device.appVersion + "\nLanguage: " + device.language +
                           "\nModel: " + device.model + "\nOS: " + device.system + "\nUser ID: " + userId +
                           "\nAds Status: " + (adsStatus ? "Disable" : "Enable");
  const auto settings = Assets::Load<SupportSettings>("settings/support");
  // Both texts are escaped, since a bare "&" or line break would cut the mail link's fields apart.
  Links::Open("mailto:" + settings->mailAddress + "?subject=" + MyEscapeURL(subject) + "&body=" + MyEscapeURL(body));
}

std::string Utilities::MyEscapeURL(const std::string& text) { return PercentEncode(text); }

}   // namespace VormelLibs
