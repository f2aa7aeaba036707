package tessaline;

import com.facebook.react.modules.network.NetworkingModule;
import java.io.IOException;
import okhttp3.MediaType;
import okhttp3.Request;
import okhttp3.RequestBody;
import okio.BufferedSink;

/**
 * A request body that can be sent only once. When a connection breaks before the response arrives, OkHttp automatically
 * sends the request again. The back end could then receive the same order twice.
 */
public final class SendOnce extends RequestBody {
  private final RequestBody body;

  private SendOnce(RequestBody body) {
    this.body = body;
  }

  public static void install() {
    // The cache is disabled, because it would store the back end's responses unencrypted, even after a sign-out.
    NetworkingModule.setCustomClientBuilder(client -> client.cache(null).addInterceptor(chain -> {
      Request request = chain.request();
      RequestBody body = request.body();
      if (body == null) return chain.proceed(request);
      return chain.proceed(request.newBuilder().method(request.method(), new SendOnce(body)).build());
    }));
  }

  @Override
  public boolean isOneShot() {
    return true;
  }

  @Override
  public MediaType contentType() {
    return body.contentType();
  }

  @Override
  public long contentLength() throws IOException {
    return body.contentLength();
  }

  @Override
  public void writeTo(BufferedSink sink) throws IOException {
    body.writeTo(sink);
  }
}
