/*
 * Combines lists and draws random entries from them. Most methods build a new list, but
 * RemoveRandom takes its entry out of the list it is given. The overload with `inputList` filters
 * first and leaves the draw to the other one.
 */
#pragma once

#include "engine/base/base.h"

// New lists made of others; the given ones stay as they are.
class IListExtensions {
 public:
  template <class T>
  static List<T> AddRange(const List<T>& existingList, const List<T>& newList) {
    List<T> all = existingList.Copy();
    all.AddAll(newList);
    return all;
  }

  // Entries keep the order of their first appearance: 3, 1 and 1, 2 give 3, 1, 2. The set needs T
  // to have an order.
  template <class T>
  static List<T> MergeLists(const List<T>& existingList, const List<T>& newList) {   // each entry once
    List<T> merged;
    std::set<T> known;
    for (const List<T>& list : {existingList, newList})
      for (const T& entry : list)
        if (known.insert(entry).second) merged.Add(entry);
    return merged;
  }

  template <class T>
  static T RemoveRandom(const List<T>& list) {
    if (list.Empty()) throw std::out_of_range("Cannot remove a random item from an empty list");
    // The upper end must be exclusive here, as an index equal to the count lies outside the list.
    const int index = GameRandom().Range(0, list.Count());
    const T removed = list[index];
    list.RemoveAt(index);
    return removed;
  }

  template <class T>
  static List<T> SelectRandomElements(const List<T>& list, int count) {   // fewer when the list is shorter
    List<T> selected = list.Copy();
    GameRandom().Shuffle(selected.All());
    // Cutting a shuffled copy draws no position twice. A negative count gives an empty list.
    if (count < selected.Count()) selected.All().resize(static_cast<size_t>(std::max(count, 0)));
    return selected;
  }
  template <class T>
  static List<T> SelectRandomElements(const List<T>& baseList, const List<T>& inputList, int count) {   // none of `inputList`
    const std::set<T> excluded(inputList.All().begin(), inputList.All().end());
    List<T> rest;
    for (const T& entry : baseList)
      if (!excluded.contains(entry)) rest.Add(entry);
    return SelectRandomElements(rest, count);
  }
};
