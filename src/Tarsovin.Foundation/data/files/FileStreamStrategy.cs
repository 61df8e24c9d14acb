/*
 * Reads, replaces, moves and deletes one local file, and turns exceptions into a logged null or
 * Error. Both ways of writing pass the bytes through WriteContents into an AtomicFile and commit
 * it. WriteAsync does this in a background task and lets one such write run at a time:
 * TryBeginWriting claims isWriting, and EndWriting must follow exactly once, whether or not the
 * task started. A request that arrives in between only sets writeAgain, which makes EndWriting
 * post the running write's callback to the main thread.
 */
using System.Threading;
using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>A file on the local disk.</summary>
public class FileStreamStrategy(string filename, string directory) : FileStrategy(filename, directory)
{
    const int SharingViolation = 32;

    // Guards isWriting and writeAgain, so that a request which arrives just as a write ends is not lost.
    readonly Lock flags = new();

    /// <summary>
    /// In methods, these names mean the inherited properties and not the constructor's parameters,
    /// so the path follows a Rename.
    /// </summary>
    public override string FullPath() => Path.Combine(directory, filename);

    public override bool Exists() => File.Exists(FullPath());

    /// <summary>
    /// An empty file gives an empty array; null means that reading failed, for example because the
    /// file is missing.
    /// </summary>
    public override byte[]? ReadAll()
    {
        try
        {
            return File.ReadAllBytes(FullPath());
        }
        catch (Exception e)
        {
            Log.Exception(e, "Unable to read file {0}, exception {1} (v1)", FullPath(), e);
            return null;
        }
    }

    public override Error Write(byte[] binary)
    {
        try
        {
            using var file = new AtomicFile(FullPath());
            WriteContents(file.Contents, binary);
            // Without this call, leaving the using block would only delete the temporary file.
            file.Commit();
            return Error.none;
        }
        catch (Exception e)
        {
            Log.Exception(e, "Unable to write file {0}, exception {1}", FullPath(), e);
            return new Error(e);
        }
    }

    /// <summary>
    /// The array is not copied, so the caller must leave it unchanged until the write has ended.
    /// </summary>
    public override void WriteAsync(byte[] binary, Action? writeLatest)
    {
        if (!TryBeginWriting(writeLatest))
        {
            Log.Info("Cannot save now. An other saving process is running. Enqueuing save event.");
            return;
        }

        try
        {
            // Fixes the destination before the task starts, so a later Rename does not redirect
            // this write. The task disposes the file, hence no using here.
            var file = new AtomicFile(FullPath());
            PendingWork.Track(Task.Run(() => AsyncWriteEvent(file, binary)));
        }
        catch (Exception e)
        {
            Log.Error("Unable to write data to '{0}'. Exception: '{1}'", FullPath(), e.Message);
            // Messages such as "line 387" do not refer to lines of this file. They only tell the log's entries apart.
            if ((e.HResult & 0xFFFF) != SharingViolation)
                Log.Exception(e, "line 387");
            ReportFailure(new Error(e));
            EndWriting();
        }
    }

    /// <summary>Writes the bytes to the temporary file that will replace this one.</summary>
    protected virtual void WriteContents(Stream file, byte[] binary) => file.Write(binary);

    void AsyncWriteEvent(AtomicFile file, byte[] binary)
    {
        try
        {
            using (file)
            {
                WriteContents(file.Contents, binary);
                file.Commit();
            }
        }
        catch (Exception e)
        {
            Log.Exception(e, "line 133");
            ReportFailure(new Error(e));
        }
        finally
        {
            // Runs even after a failure; otherwise isWriting would stay true and later requests
            // would all be dropped.
            EndWriting();
        }
    }

    bool TryBeginWriting(Action? writeLatest)
    {
        lock (flags)
        {
            if (isWriting)
            {
                // The refused request's bytes and callback are forgotten. If the running write has
                // no callback, nothing is written again.
                writeAgain = true;
                return false;
            }
            this.writeLatest = writeLatest;
            isWriting = true;
            return true;
        }
    }

    void EndWriting()
    {
        lock (flags)
        {
            // MainThread also runs its queue when the program exits, so the latest state is always written.
            if (writeAgain && writeLatest != null)
                MainThread.Post(writeLatest);
            writeAgain = false;
            isWriting = false;
        }
    }

    /// <summary>
    /// A missing file counts as success.
    /// </summary>
    public override Error Delete()
    {
        try
        {
            if (Exists())
                File.Delete(FullPath());
            return Error.none;
        }
        catch (Exception e)
        {
            Log.Exception(e, "Unable to delete {0}. Exception: {1} (v2)", FullPath(), e);
            return new Error(e);
        }
    }

    public override Error Rename(string? toFilename, string? toDirectory = null)
    {
        if (string.IsNullOrEmpty(toFilename))
        {
            string message = $"Unable to rename {filename}, toFilename is null or empty!";
            Log.Error("{0}", message);
            return new Error(message);
        }
        // Only logs; the move below then throws, and the caller gets an Error.
        if (!Exists())
            Log.Error("Attempted to rename file which does not exist! ({0})", filename);

        try
        {
            string destination = string.IsNullOrEmpty(toDirectory) ? directory : toDirectory;
            // Does not overwrite: an occupied destination throws, and the object keeps its old
            // name and directory.
            File.Move(FullPath(), Path.Combine(destination, toFilename));
            directory = destination;
            filename = toFilename;
            return Error.none;
        }
        catch (Exception e)
        {
            Log.Exception(e, "line 313");
            return new Error(e);
        }
    }
}
