#pragma once

#include <typeinfo>

#include "engine/base/data/enum.h"
#include "engine/base/data/json.h"
#include "engine/base/data/type_name.h"
#include "engine/base/data/value.h"
#include "engine/base/geometry.h"
#include "engine/base/list.h"
#include "engine/base/signal.h"

// What the program knows of its described classes, and how data reaches their fields. `describe.h` tells how a class is described;
// only engines and tools need more than that.

struct DataError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// One element of a text that people write: a template, a settings file.
struct Element {
  struct Attribute {
    std::string name, value;
  };
  std::string name, file;
  int line = 0;
  std::vector<Attribute> attributes;
  std::vector<Element> children;

  const std::string* Find(std::string_view attribute) const;
  std::string Place() const { return file + ":" + std::to_string(line) + ": "; }
};

class DataType;

// What reading needs to know of the place where a text stands. Without one, references can't be read.
class ReadContext {
 public:
  virtual ~ReadContext() = default;
  // Sets the field once the whole template is there. `type` knows how to find the right part of a node.
  virtual void Reference(const DataType& type, void* field, const std::string& path) = 0;
};

// Says what stands for an object in the copy that is being made.
class CopyContext {
 public:
  virtual ~CopyContext() = default;
  // The original itself when it lies outside of what is copied. None when it is known only later: then type.SetReference
  // is called for the field, with the object it lies on.
  virtual Object* Twin(Object* original, const DataType& type, void* field) const = 0;
};

// How values of one C++ type are read, written and copied.
class DataType {
 public:
  virtual ~DataType() = default;
  virtual void Read(void* to, const std::string& text, ReadContext* context) const = 0;   // throws DataError
  virtual void Read(void* to, const Value& json) const = 0;                               // keeps the old value when the kinds don't fit
  virtual Value Write(const void* from) const = 0;
  virtual Value ReadValue(const std::string& text) const = 0;   // a constant of this type
  virtual void Copy(void* to, const void* from, const CopyContext& context) const = 0;
  virtual bool TakesElements() const { return false; }   // records stand as elements named after their field
  virtual void Read(void*, const Element&, ReadContext*) const {}
  virtual void MakeRoom(void*, size_t /*elements*/) const {}   // before they are read: references keep pointing to their places
  virtual void SetReference(void*, Object*) const {}
  virtual void SetPlaceholder(void*, const Object&) const {}
};

struct TypeInfo;

struct FieldInfo {
  std::string name;
  const DataType* type;
  void* (*place)(void* owner);
  bool read = true, written = true;   // by JSON
};

struct OperationInfo {
  std::string name;
  std::vector<const DataType*> parameters;
  std::function<void(void* owner, const std::vector<Value>& arguments)> call;
};

// What DESCRIBE tells about a class.
struct TypeInfo {
  std::string name;   // in full: "MissionPass.RewardItem"
  const std::type_info* type = nullptr;
  const TypeInfo* base = nullptr;
  void* (*toBase)(void*) = nullptr;
  void* (*fromObject)(Object*) = nullptr;   // for classes below Object
  Object* (*createObject)() = nullptr;
  std::shared_ptr<void> (*createRecord)() = nullptr;
  std::vector<FieldInfo> fields;
  std::vector<OperationInfo> operations;
  std::vector<std::function<std::string(void*)>> checks;
  unsigned hooks = 0;                         // which hooks of Component the class has
  std::vector<const TypeInfo& (*)()> needs;   // components that its node gets before it
  bool isInterface = false;                   // its node has a rectangle

  // Both look in the base classes too and move `owner` along.
  const FieldInfo* FindField(std::string_view name, void*& owner) const;
  const OperationInfo* FindOperation(std::string_view name, void*& owner) const;
  bool IsInterface() const { return isInterface || (base && base->IsInterface()); }
  bool Is(const TypeInfo& other) const { return this == &other || (base && base->Is(other)); }
  std::vector<std::string> FieldNames() const;
  std::vector<std::string> OperationNames() const;
  template <class F>
  void EachField(void* owner, F&& visit) const {   // base class first
    if (base) base->EachField(toBase(owner), visit);
    for (const FieldInfo& field : fields) visit(field, field.place(owner));
  }

  // By full name or by its end: "RewardItem" serves while only one class is called so. Throws DataError otherwise.
  static const TypeInfo& Get(std::string_view name);
  static const TypeInfo* Find(std::string_view name);   // none when there is no such class
  static const TypeInfo* Find(const std::type_info& type);
  static std::vector<std::string> AllNames();
};

void ReadElement(const TypeInfo& type, void* record, const Element& element, ReadContext* context);   // attributes and child elements
void ReadChild(const FieldInfo& field, void* place, const Element& child, const std::vector<Element>& siblings, ReadContext* context);
void ReadRecord(const TypeInfo& type, void* record, const ValueMap& json);
Value WriteRecord(const TypeInfo& type, const void* record);
void CopyRecord(const TypeInfo& type, void* to, const void* from, const CopyContext& context);
void CheckRecord(const TypeInfo& type, void* record, const Element& element);

template <class T>
concept Described = requires {
  { T::Description() } -> std::same_as<const TypeInfo&>;
};

// Finds what a text in data names: a picture, a sound, a settings file. Set by the asset loader.
namespace detail {
inline std::shared_ptr<void> (*loadAsset)(const std::string& path, const std::type_info& type, const TypeInfo* description) = nullptr;
}
