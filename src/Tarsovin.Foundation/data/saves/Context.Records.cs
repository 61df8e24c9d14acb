using System.Reflection;

namespace com.vantorstudios.foundation;

public abstract partial class Context
{
    /// <summary>
    /// Saves or loads the fields of a plain object: as <see cref="Json"/> text, or field by field in files before
    /// version 39.
    /// </summary>
    public Context Serialize(Type type, object obj)
    {
        if (version < SerializationVersion.V39)
        {
            foreach (var field in RecordFields.Of(type))
                SerializeField(field, obj);
        }
        else if (phase == Phase.Saving)
            Write(Json.ToJson(obj));
        else
            Json.FromJsonOverwrite(ReadString(), obj);
        return this;
    }

    void SerializeField(FieldInfo field, object obj)
    {
        var introduced = field.GetCustomAttribute<SerializeVersionAttribute>();
        if (introduced?.version > version)
            return;

        switch (field.GetValue(obj))
        {
            case int number when field.FieldType == typeof(int):
                Serialize(ref number);
                field.SetValue(obj, number);
                break;
            case float number when field.FieldType == typeof(float):
                Serialize(ref number);
                field.SetValue(obj, number);
                break;
            case bool flag when field.FieldType == typeof(bool):
                Serialize(ref flag);
                field.SetValue(obj, flag);
                break;
            default:
                // Fields of other types are not saved. That is an error only if the field declares a version.
                if (introduced != null && phase == Phase.Loading)
                    Log.Error(
                        "Unable to Serialize value \"{0}\". Field type \"{1}\" is not supported",
                        field.Name,
                        field.FieldType
                    );
                break;
        }
    }
}
